using System.Numerics;

namespace GameHost;

/// <summary>The state of his <see cref="ForcedMotions"/>.</summary>
public sealed partial class AttributeManager
{
    public bool GetImpact() => mUnit.m_impact;
    public void SetImpact(bool value) => mUnit.m_impact = value;
    public bool GetAttract() => mUnit.m_attract;
    public void SetAttract(bool value) => mUnit.m_attract = value;
    public float GetAcceleratedTimeDelay() => mUnit.m_acceleratedTimeDelay;
    public void SetAcceleratedTimeDelay(float value) => mUnit.m_acceleratedTimeDelay = value;
    public float GetAcceleratedSpeed() => mUnit.m_acceleratedSpeed;
    public void SetAcceleratedSpeed(float value) => mUnit.m_acceleratedSpeed = value;
    public float GetAcceleratedSpeedMax() => mUnit.m_acceleratedSpeedMax;
    public void SetAcceleratedSpeedMax(float value) => mUnit.m_acceleratedSpeedMax = value;
    public Vector3 GetAcceleratedDir() => mUnit.m_acceleratedDir;
    public void SetAcceleratedDir(Vector3 value) => mUnit.m_acceleratedDir = value;
    public Vector3 GetAcceleratedCenter() => mUnit.m_accelerateCenter;
    public void SetAcceleratedCenter(Vector3 value) => mUnit.m_accelerateCenter = value;

    public StrikeToFlyStruct GetStrikeToFly() => mUnit.m_strikeTofly_Info;
    public bool GetStrikeToFly_state() => mUnit.m_strikeTofly_Info.m_strikeTofly;
    public void SetStrikeToFly_state(bool value) => mUnit.m_strikeTofly_Info.m_strikeTofly = value;
    public bool GetStrikeToFly_isUp() => mUnit.m_strikeTofly_Info.m_strikeTofly_isUp;
    public void SetStrikeToFly_isUp(bool value) => mUnit.m_strikeTofly_Info.m_strikeTofly_isUp = value;
    public float GetStrikeToFly_move_height() => mUnit.m_strikeTofly_Info.m_move_height_strikeTofly;
    public void SetStrikeToFly_move_height(float value) => mUnit.m_strikeTofly_Info.m_move_height_strikeTofly = value;

    public LevitateStruct GetLevitate() => mUnit.m_levitateStruct_Info;
    public bool GetLevitate_status() => mUnit.m_levitateStruct_Info.m_levitate_status;
    public void SetLevitate_status(bool value) => mUnit.m_levitateStruct_Info.m_levitate_status = value;
    public int GetLevitate_move_speed_levitate() => mUnit.m_levitateStruct_Info.m_move_speed_levitate;
    public void SetLevitate_move_speed_levitate(int value) => mUnit.m_levitateStruct_Info.m_move_speed_levitate = value;
    public int GetLevitate_levitate() => mUnit.m_levitateStruct_Info.m_levitate;
    public void SetLevitate_levitate(int value) => mUnit.m_levitateStruct_Info.m_levitate = value;
    public int GetLevitate_move_harm_levitate() => mUnit.m_levitateStruct_Info.m_move_harm_levitate;
    public void SetLevitate_move_harm_levitate(int value) => mUnit.m_levitateStruct_Info.m_move_harm_levitate = value;
    public float GetLevitate_move_height_levitate() => mUnit.m_levitateStruct_Info.m_move_height_levitate;
    public void SetLevitate_move_height_levitate(float value) => mUnit.m_levitateStruct_Info.m_move_height_levitate = value;
    public string? GetLevitate_effectMode_Opp() => mUnit.m_levitateStruct_Info.m_effectMode_Opp;
    public void SetLevitate_effectMode_Opp(string? value) => mUnit.m_levitateStruct_Info.m_effectMode_Opp = value;

    public void SetImpact(bool iImpact, float acceleratedSpeed, Vector3 dir, float delay)
    {
        (mUnit.m_impact, mUnit.m_acceleratedSpeedMax, mUnit.m_acceleratedTimeDelay) = (iImpact, acceleratedSpeed, delay);
        (mUnit.m_acceleratedSpeed, mUnit.m_acceleratedDir) = iImpact ? (acceleratedSpeed, dir) : default;
    }

    public void SetStrikeTofly(bool iStrikeTofly, float acceleratedSpeed)
    {
        ref var flight = ref mUnit.m_strikeTofly_Info;
        flight.m_strikeTofly = flight.m_strikeTofly_isUp = iStrikeTofly;
        flight.m_move_height_strikeTofly = acceleratedSpeed;
        mUnit.m_acceleratedSpeed = iStrikeTofly ? acceleratedSpeed : 0f;
    }

    public void SetAttract(bool iAttract, float acceleratedSpeed, Vector3 dir, Vector3 centerPos)
    {
        mUnit.m_attract = iAttract;
        (mUnit.m_acceleratedSpeed, mUnit.m_acceleratedDir, mUnit.m_accelerateCenter) =
            iAttract ? (acceleratedSpeed, dir, centerPos) : default;
    }

    /// <summary>His navigation looks after itself; scripts still call it.</summary>
    public void SetCommonNav(float speed, bool enbled, bool stop, float radius, int nForceMovePriority) { }
}
