/*
 * Holds the plain values of one corps in a predefined battle; SpecialBattlesData groups such
 * records in lists by camp, and unset fields stay 0.
 */
namespace GameHost;

/// <summary>A corps of a special battle.</summary>
public sealed class SpecialBattlesCorpsDataInfo
{
    public int camp;
    public int corpsid;
    public int tid;
    public int placeid;
    public int cid;
    public int skill1Lv;
    public int skill2Lv;
    public int skill3Lv;
    public int skill4Lv;
    public int skill1BreakLv;
    public int skill2BreakLv;
    public int skill3BreakLv;
    public int skill4BreakLv;
    public int soulHeart1Lv;
    public int soulHeart2Lv;
    public int soulHeart3Lv;
}
