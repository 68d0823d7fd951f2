namespace GameHost;

/// <summary>Content of the file "UI/PackageData": the interface packages that the game can load.</summary>
public sealed class AvailableUiPackageList
{
    public List<ExPackageDataItem>? target;
}
