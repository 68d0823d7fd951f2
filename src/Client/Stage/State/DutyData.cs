namespace GameHost;

/// <summary>The state of a duty, as the scripts received it from the server.</summary>
public sealed class DutyData
{
    public int id;
    public int baseId;
    public int state;
    public TaskState eState;
    public BaseDutyCS? m_baseDutySI;

    /// <summary>The duty's configuration; null if the scripts have none.</summary>
    public BaseDutyCS? BaseDutySI => m_baseDutySI ??= InstanceManager.Config.GetBaseDuty(baseId);

    public void Trans() => eState = (TaskState)state;
}
