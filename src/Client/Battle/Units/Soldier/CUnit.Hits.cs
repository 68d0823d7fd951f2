namespace GameHost;

/// <summary>The hits that others have sent him, which he works off in his own step.</summary>
public partial class CUnit
{
    /// <summary>The queue, in the order of arrival. The messages belong to the executor's pools.</summary>
    public List<BattleFightInfo> FightInfo { get; } = [];

    public virtual void ReceiveOneFightInfo(BattleFightInfo info) => FightInfo.Add(info);

    public virtual void SendOneFightInfo(BattleFightInfo info) { }

    /// <summary>Called just before <see cref="UpdateFightInfo"/>.</summary>
    public virtual void UpdateFightInfoExt() { }

    public virtual void UpdateFightInfo() => throw new NotImplementedException();

    /// <summary>Life steal: his hit took HP from <paramref name="target"/>.</summary>
    public virtual void DamageCallback(int offset, int skillId, CUnit target, SBuffType nDamageBuffType, Harm_Type harm_Type) =>
        throw new NotImplementedException();

    public void HpChangeEvent() => throw new NotImplementedException();
}
