namespace GameHost;

/// <summary>Content of the file "UI/PackageData".</summary>
public sealed class AvailableUiPackageList
{
    public List<ExPackageDataItem>? target;
}
