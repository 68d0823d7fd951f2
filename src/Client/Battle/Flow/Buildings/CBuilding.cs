using Engine;

namespace GameHost;

/// <summary>A building that has a part in the battle.</summary>
public abstract class CBuilding : Component
{
    public int mCamp;

    protected int mMaxHp;
    protected int mCurHp;
    protected float mSpaceTime;

    private EBuildingType buildingType;
    private float radius = 3f;

    public int GetMaxHp() => mMaxHp;

    public int GetCurHp() => mCurHp;

    public void SetCurHp(int hp) => mCurHp = hp;

    public EBuildingType GetBuildingType() => buildingType;

    public float GetRadius() => radius;

    /// <summary>What its bar shows.</summary>
    public virtual int GetCurShowHp() => mCurHp;

    public virtual void UpdateExt() { }

    /// <summary>A soldier of this camp has fallen.</summary>
    public virtual void UnitDeadCallback(int camp) { }

    public virtual void PlayHitEffect() { }

    internal virtual void initBuildingData(BuildingDataInfo info, BattleManager director)
    {
        (buildingType, mCamp) = ((EBuildingType)info.buildingType, info.buildingCamp);
        (mMaxHp, mCurHp, radius, mSpaceTime) = (info.buildingHp, info.buildingHp, info.radius, info.specialTime);
        SetHpSliderComponnet();
    }

    private void SetHpSliderComponnet()
    {
        if (Owner.Get<HpSliderPanel>() is { } panel)
            Owner.GetOrAdd<UIPanelManager>().SetHpSliderComponnet(panel, this, true);
    }
}
