using Engine;
using Templates = System.Collections.Generic.Dictionary<string, GameHost.PreAntionEventInfo>;

namespace GameHost;

/// <summary>Templates that no preload row names: those of the commanders, and those that the events of clips refer to.</summary>
public sealed partial class BattlePrefabManager
{
    private const int GodObjectsAtMost = 2;
    private const int EventObjectsAtMost = 16;

    /// <summary>By hero. They are kept for the whole run.</summary>
    private readonly Dictionary<int, Templates> godPrefabNameDic = [];

    /// <summary>Notes the three templates of a hero, once.</summary>
    public void initGodPrefabinfo(int nGodId, BaseHeroInfo info)
    {
        var templates = new Templates();
        if (!godPrefabNameDic.TryAdd(nGodId, templates))
            return;
        (string?, string?)[] named =
            [(info.resourse1Perfabs, info.resourse1), (info.resourse2Perfabs, info.resourse2), (info.resourse3Perfabs, info.resourse3)];
        foreach (var (name, path) in named)
            if (!string.IsNullOrEmpty(name) && path is not null)
                templates.TryAdd(name, AskedOnce(name, path, GodObjectsAtMost));
    }

    public void CreateGodPrefabToPool()
    {
        foreach (var template in godPrefabNameDic.Values.SelectMany(templates => templates.Values))
            CreateBattleObjPool(template._modeName, template._modePath, template._count, template._maxCount);
    }

    /// <summary>
    /// Counts the templates that the events of a model's clips carry; the text of such an event is the template's path. A script
    /// begins with nil for <paramref name="records"/>, and gets them back.
    /// </summary>
    public void UpdatePreAnimationEventNameDic(ref Template model, ref Templates? records) =>
        UpdatePreAnimationEventNameDicForCamp(ref model, ref records, AllCamps);

    /// <summary>The same under the names of a camp's pools.</summary>
    public void UpdatePreAnimationEventNameDicForCamp(ref Template model, ref Templates? records, int camp)
    {
        records ??= [];
        foreach (var sent in ClipsOf(model).SelectMany(clip => clip.Events))
        {
            if (sent is not { Object: Template template, Text: { Length: > 0 } path })
                continue;
            var name = PoolOf(template.Name, camp);
            if (records.TryGetValue(name, out var known))
                (known._count, known._initCount, known._maxCount) = (known._count + 1, known._initCount + 1, known._maxCount + 1);
            else
                records[name] = AskedOnce(name, path, EventObjectsAtMost);
        }
    }

    /// <summary>Only an instance knows them.</summary>
    private static IReadOnlyList<AnimationClip> ClipsOf(Template model)
    {
        var sample = model.Instantiate();
        var clips = sample.Get<Animator>()?.Clips ?? [];
        Game.Current.Objects.Destroy(sample);
        return clips;
    }

    private static PreAntionEventInfo AskedOnce(string name, string path, int atMost) =>
        new() { _modeName = name, _modePath = path, _count = 1, _initCount = 1, _maxCount = atMost };
}
