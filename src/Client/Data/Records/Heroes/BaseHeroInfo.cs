/*
 * Maps a hero's source entries to fields that RecordReader can fill by attribute key.
 */
namespace GameHost;

/// <summary>Configuration of a hero.</summary>
public sealed class BaseHeroInfo
{
    [RecordFieldKey("id")] public int nId;
    [RecordFieldKey("skill")] public int skill;
    [RecordFieldKey("passiveSkill")] public int passiveSkill;
    [RecordFieldKey("bSkill")] public int bSkill;
    [RecordFieldKey("model")] public string? model;

    /// <summary>Model of the hero on dungeon floors.</summary>
    [RecordFieldKey("robotmodel")] public string? robotModel;

    /// <summary>
    /// The key text must match the source exactly, including spellings such as resourse1Perfabs. A
    /// key that finds nothing raises no error, because no field here is Required.
    /// </summary>
    [RecordFieldKey("resourse1")] public string? resourse1;
    [RecordFieldKey("resourse2")] public string? resourse2;
    [RecordFieldKey("resourse3")] public string? resourse3;
    [RecordFieldKey("resourse1Perfabs")] public string? resourse1Perfabs;
    [RecordFieldKey("resourse2Perfabs")] public string? resourse2Perfabs;
    [RecordFieldKey("resourse3Perfabs")] public string? resourse3Perfabs;
}
