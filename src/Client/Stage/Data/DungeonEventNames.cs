namespace GameHost;

/// <summary>In-events by which the stage's data notifies the loaded floor. Each is named after the method that handles it.</summary>
internal static class DungeonEventNames
{
    public const string UpdateNode = nameof(CopyManager.UpdateCopyItem);
    public const string Occupied = nameof(CopyManager.PlayOccupyBuildingAction);
    public const string BoxOpened = nameof(CopyManager.PlayOpenBoxEffect);
    public const string UpdateDuty = nameof(CopyManager.UpdateCopyDuty);
    public const string AddArrow = nameof(CopyManager.UpdateArrowTarget);
    public const string RemoveArrow = nameof(CopyManager.RemoveArrowTarget);
    public const string Blessed = nameof(CopyMapManager.PlayLeaderBuffEffect);
    public const string Move = nameof(CopyMapManager.MoveAndTrigger);
}
