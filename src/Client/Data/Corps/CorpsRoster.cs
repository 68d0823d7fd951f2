using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>All corps of one player with their soldiers, equipment and soul hearts.</summary>
public sealed class CorpsRoster
{
    private readonly bool isOwn;

    /// <summary>Creates an empty roster, either for the player's corps or for those of an opponent.</summary>
    /// <param name="isOwn">
    /// Whether the roster is for the player's corps. For opponents, the server does not send the star ranks of skills.
    /// </param>
    public CorpsRoster(bool isOwn)
    {
        this.isOwn = isOwn;
        Corps = new ServerSyncedRecordMap<CorpsData>(c => c.CorpsId) { Read = ReadCorps };
    }

    public ServerSyncedRecordMap<SoldierData> Soldiers { get; } = new(s => s.SoldierId);

    public ServerSyncedRecordMap<CorpsData> Corps { get; }

    public ServerSyncedRecordMap<CorpsEquipData> Equips { get; } = new(e => e.EquipId) { KeepsExisting = true };

    public ServerSyncedRecordMap<CorpsSoulHeartsData> SoulHearts { get; } = new(h => h.SoulHeartId) { Read = ReadSoulHeart };

    /// <summary>
    /// Replaces all soldiers, corps, equipment and soul hearts by those of a server message. The soldiers are read first, because each
    /// corps gets its skill levels from them.
    /// </summary>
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

    private void ReadCorps(CorpsData corps, IRecordFieldSource item, bool isNew)
    {
        var level = corps.Lv;
        var exp = corps.Exp;
        var advance = corps.advLv;
        RecordReader<CorpsData>.Read(corps, item);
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

    /// <summary>
    /// Reads which soldiers a corps has from a server message, and copies the skill levels of the last known one to the corps. Messages of
    /// the magic tower contain a list of ids for each slot, of which the first is used.
    /// </summary>
    private void ReadSoldiers(CorpsData corps, IRecordFieldSource item)
    {
        for (var slot = 1; slot <= CorpsData.SoldierSlots; slot++)
        {
            if ((item.Text($"soldier{slot}Id") ?? item.Text($"soldier{slot}IdList", 0)) is not { } id)
                continue;
            corps.Soldier(slot) = FieldValueParser.Int(id);
            if (Soldiers.ById(corps.Soldier(slot)) is not { } soldier)
                continue;
            for (var skill = 1; skill <= CorpsData.Skills; skill++)
                corps.SkillLevel(skill) = soldier.SkillLevel(skill);
        }
    }

    private static void ReadStars(CorpsData corps, IRecordFieldSource item)
    {
        for (var skill = 1; skill <= CorpsData.Skills; skill++)
        {
            if (item.Text($"skillStar{skill}") is { } text)
                corps.SkillStar(skill) = FieldValueParser.Int(text) is var star and > 0 ? star + 1 : 0;
        }
    }

    private static void ReadSoulHeart(CorpsSoulHeartsData heart, IRecordFieldSource item, bool isNew)
    {
        RecordReader<CorpsSoulHeartsData>.Read(heart, item);
        if (item.Text("washDataList") is not null)
            heart.ClearNewLocks();
    }
}
