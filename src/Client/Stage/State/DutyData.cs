namespace GameHost;

/// <summary>How things stand with a duty, as the server has told the scripts.</summary>
public sealed class DutyData
{
    public int id;
    public int baseId;
    public int state;
    public TaskState eState;
    public BaseDutyCS? m_baseDutySI;

    /// <summary>Null as long as the scripts do not know the duty.</summary>
    public BaseDutyCS? BaseDutySI => m_baseDutySI ??= InstanceManager.Config.GetBaseDuty(baseId);

    public void Trans() => eState = (TaskState)state;
}
