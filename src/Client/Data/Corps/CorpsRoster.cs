using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>The corps of one player with all that belongs to them: soldiers, equipment and soul hearts.</summary>
public sealed class CorpsRoster
{
    private readonly bool isOwn;

    /// <param name="isOwn">The player's own corps; of an opponent's the server tells no skill stars.</param>
    public CorpsRoster(bool isOwn)
    {
        this.isOwn = isOwn;
        Corps = new ServerRecordMap<CorpsData>(c => c.CorpsId) { Read = ReadCorps };
    }

    public ServerRecordMap<SoldierData> Soldiers { get; } = new(s => s.SoldierId);

    public ServerRecordMap<CorpsData> Corps { get; }

    public ServerRecordMap<CorpsEquipData> Equips { get; } = new(e => e.EquipId) { KeepsExisting = true };

    public ServerRecordMap<CorpsSoulHeartsData> SoulHearts { get; } = new(h => h.SoulHeartId) { Read = ReadSoulHeart };

    /// <summary>Takes over the lists of a message; soldiers first, since the corps take their skill levels from them.</summary>
    public void Replace(JsonObject data, string soldiersKey, string soulHeartsKey)
    {
        Soldiers.Replace(data.Member(soldiersKey));
        Corps.Replace(data.Member("corps"));
        Equips.Replace(data.Member("equips"));
        SoulHearts.Replace(data.Member(soulHeartsKey));
    }

    public void Clear()
    {
        Soldiers.Records.Clear();
        Corps.Records.Clear();
        Equips.Records.Clear();
        SoulHearts.Records.Clear();
    }

    private void ReadCorps(CorpsData corps, IRecordSource item, bool isNew)
    {
        var (level, exp, advance) = (corps.Lv, corps.Exp, corps.advLv);
        RecordFieldReader<CorpsData>.Read(corps, item);
        if (item.Text("lv") is not null)
            corps.OldLv = isNew ? corps.Lv : level;
        if (item.Text("exp") is not null)
            corps.OldExp = isNew ? corps.Exp : exp;
        if (item.Text("advLv") is not null)
            corps.oldAdvLv = isNew ? corps.advLv : advance;
        ReadSoldiers(corps, item);
        if (isOwn)
            ReadStars(corps, item);
    }

    /// <summary>A corps has the skill levels of its last soldier that is known. The tower sends each soldier in its own list.</summary>
    private void ReadSoldiers(CorpsData corps, IRecordSource item)
    {
        for (var slot = 1; slot <= CorpsData.SoldierSlots; slot++)
        {
            if ((item.Text($"soldier{slot}Id") ?? item.Text($"soldier{slot}IdList", 0)) is not { } id)
                continue;
            corps.Soldier(slot) = RecordTextParser.Int(id);
            if (Soldiers.ById(corps.Soldier(slot)) is not { } soldier)
                continue;
            for (var skill = 1; skill <= CorpsData.Skills; skill++)
                corps.SkillLevel(skill) = soldier.SkillLevel(skill);
        }
    }

    private static void ReadStars(CorpsData corps, IRecordSource item)
    {
        for (var skill = 1; skill <= CorpsData.Skills; skill++)
        {
            if (item.Text($"skillStar{skill}") is { } text)
                corps.SkillStar(skill) = RecordTextParser.Int(text) is var star and > 0 ? star + 1 : 0;
        }
    }

    private static void ReadSoulHeart(CorpsSoulHeartsData heart, IRecordSource item, bool isNew)
    {
        RecordFieldReader<CorpsSoulHeartsData>.Read(heart, item);
        if (item.Text("washDataList") is not null)
            heart.ClearNewLocks();
    }
}
