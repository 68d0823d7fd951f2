/*
 * Holds the camp, health and radius that battlefield buildings share, while subclasses give the
 * health number their own meaning. BuildingManager calls initBuildingData when it places a
 * building, then forwards UpdateExt and UnitDeadCallback to it. Health is stored unclamped, so
 * code that reads it tests against 1 rather than for exactly 0.
 */
using Engine;

namespace GameHost;

/// <summary>Base class of the buildings that take part in a battle.</summary>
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

    /// <summary>Health shown on the building's bar.</summary>
    public virtual int GetCurShowHp() => mCurHp;

    public virtual void UpdateExt() { }

    /// <summary>Called when a soldier of <paramref name="camp"/> dies.</summary>
    public virtual void UnitDeadCallback(int camp) { }

    public virtual void PlayHitEffect() { }

    internal virtual void initBuildingData(BuildingDataInfo info, BattleManager director)
    {
        (buildingType, mCamp) = ((EBuildingType)info.buildingType, info.buildingCamp);
        mMaxHp = info.buildingHp;
        mCurHp = info.buildingHp;
        radius = info.radius;
        mSpaceTime = info.specialTime;
        // Runs after the fields are set, because the panel manager receives this building itself.
        SetHpSliderComponnet();
    }

    private void SetHpSliderComponnet()
    {
        // A building without an HpSliderPanel gets no bar.
        if (Owner.Get<HpSliderPanel>() is { } panel)
            Owner.GetOrAdd<UIPanelManager>().SetHpSliderComponnet(panel, this, true);
    }
}
