using System.Reflection;
using Engine;
using GameHost;
using Lua;
using ResManager;
using Xunit;

/// <summary>
/// Protects what scripts of installed updates use, even if nothing else does. ScriptMembers.txt lists it as scripts see it, so C# types
/// that are the same in Lua have the same name there.
/// </summary>
public sealed class ScriptMemberTests
{
    private const string Update = "UPDATE_SCRIPT_MEMBERS";
    private const string VersionLabel = "appVersion ";

    private static readonly string Project = InstalledGame.FindProjectFolder();
    private static readonly string ListFile = $"{Project}/tests/Client.Tests/Script/ScriptMembers.txt";

    /// <summary>
    /// The classes in ScriptClasses.txt, and others that content uses: scripts get them by name or from an object, templates create them,
    /// and clips call their methods. To protect another class, add a line with its name to the list and update it.
    /// </summary>
    private static readonly ScriptVisibleClass[] Classes = [.. ScriptVisibleClassList.Instance.Entries, .. FindOtherClasses()];

    private static readonly Dictionary<Type, string> Paths = Classes
        .Where(entry => entry.Class is not null)
        .DistinctBy(entry => entry.Class)
        .ToDictionary(entry => entry.Class!, entry => entry.Path);

    [Fact]
    public void What_scripts_of_installed_updates_use_still_exists()
    {
        var version = RecordJsonSerializer.Read<AppInfo>(File.ReadAllBytes($"{Project}/content/package/appinfo.json")).appVersion;
        var listed = File.ReadAllLines(ListFile);
        var mayDropEngine = Version.Parse(version) > Version.Parse(listed[0][VersionLabel.Length..]);
        var (current, usable) = FindUses();
        var missing = listed[1..].Where(use => !usable.Contains(use) && !(mayDropEngine && use.StartsWith("Engine."))).ToArray();
        // What is missing stays in the list, so that an update of the list does not hide it.
        string[] updated = [VersionLabel + version, .. current.Union(missing).Order(StringComparer.Ordinal)];
        if (Environment.GetEnvironmentVariable(Update) is not null)
            File.WriteAllLines(ListFile, listed = updated);

        Assert.True(missing.Length == 0, $"""
            Scripts of installed updates may use these members, which have gone or changed:
            {string.Join('\n', missing)}
            Those of src/Client must stay. For those of src/Engine, raise "appVersion" in content/package/appinfo.json and
            content/update/package/appinfo.json, so that the game rejects older updates. If a member is new since the last release,
            delete its line in {ListFile}.
            """);
        // The order does not matter, and lines can be there twice, because branches that have changed the list are merged line by line.
        Assert.True(listed.ToHashSet().SetEquals(updated), $"""
            The list of the members that scripts can use is out of date:
            {string.Join('\n', updated.Except(listed).Select(use => $"+ {use}").Concat(listed.Except(updated).Select(use => $"- {use}")))}
            To update it, run:  {Update}=1 ./test --filter {nameof(ScriptMemberTests)}
            """);
    }

    private static IEnumerable<ScriptVisibleClass> FindOtherClasses()
    {
        var listed = File.ReadLines(ListFile).Select(line => line.Split(" : ")[0]).ToHashSet();
        return typeof(Util).Assembly.GetExportedTypes()
            .Where(type => listed.Contains(type.Name) && !ScriptVisibleClassList.Instance.Entries.Any(entry => entry.Class == type))
            .Select(type => new ScriptVisibleClass(type.Name, type));
    }

    /// <summary>
    /// Returns what to list, which is each use in its strongest form and at the class that introduces it, and all that a listed line may
    /// name without being out of date.
    /// </summary>
    private static (List<string> Listed, HashSet<string> Usable) FindUses()
    {
        var (listed, usable) = (new List<string>(), new HashSet<string>());
        foreach (var (path, type) in Classes)
        {
            var uses = UsesOf(type).ToArray();
            var inherited = BasesOf(type).Take(1).SelectMany(UsesOf).Select(forms => forms[0]).ToHashSet();
            listed.AddRange(uses.Select(forms => forms[0]).Where(use => !inherited.Contains(use)).Select(use => path + use));
            usable.UnionWith(uses.SelectMany(forms => forms).Select(use => path + use));
        }
        return (listed, usable);
    }

    /// <summary>Returns the base classes that scripts can access by name, the nearest one first.</summary>
    private static IEnumerable<Type> BasesOf(Type? type)
    {
        for (var parent = type?.BaseType; parent is not null; parent = parent.BaseType)
            if (Paths.ContainsKey(parent))
                yield return parent;
    }

    /// <summary>
    /// Returns what scripts can do with a class, each as its strongest form followed by weaker ones. Null is a function that creates a
    /// callback.
    /// </summary>
    private static IEnumerable<string[]> UsesOf(Type? type) => type is null
        ? [["()"]]
        : [[.. BasesOf(type).Select(parent => $" : {Paths[parent]}"), ""], .. UsesOfMembers(type)];

    private static IEnumerable<string[]> UsesOfMembers(Type type) => ScriptVisibleMemberTable.Of(type).All
        .Where(member => member.DeclaringType!.Assembly == typeof(Game).Assembly || member.DeclaringType.Assembly == typeof(Util).Assembly)
        .Where(member => member is ConstructorInfo || !(IsCreatedByCompiler(member) || IsOfEveryObject(member)))
        .SelectMany(member => member switch
        {
            FieldInfo field => [UsesOfValue(field, field.FieldType, !field.IsInitOnly && !field.IsLiteral)],
            PropertyInfo property => [UsesOfValue(property, property.PropertyType, property.SetMethod is { IsPublic: true })],
            _ => UsesOfMethod((MethodBase)member),
        });

    /// <summary>Returns whether C# code does not declare the member by this name, as with the accessors of a property.</summary>
    private static bool IsCreatedByCompiler(MemberInfo member) => member.Name.StartsWith('<') || member switch
    {
        FieldInfo field => field.IsSpecialName,
        MethodInfo method => method.IsSpecialName && method.Name is not ("get_Item" or "set_Item"),
        _ => false,
    };

    /// <summary>Returns whether all objects have a method with this name, such as Equals.</summary>
    private static bool IsOfEveryObject(MemberInfo member) =>
        member is MethodInfo { IsStatic: false } && typeof(object).GetMember(member.Name).Length > 0;

    private static string[] UsesOfValue(MemberInfo member, Type type, bool isWritable)
    {
        var read = $".{member.Name}: {NameInScripts(type)}";
        return isWritable ? [$"{read}, writable", read] : [read];
    }

    /// <summary>Returns a use for each number of arguments that the method accepts.</summary>
    private static IEnumerable<string[]> UsesOfMethod(MethodBase method)
    {
        var name = method.IsConstructor ? ".New" : (method.IsStatic ? "." : ":") + method.Name;
        var parameters = method.GetParameters();
        var required = parameters.Length - parameters.Reverse().TakeWhile(parameter => parameter.IsOptional).Count();
        for (var count = required; count <= parameters.Length; count++)
        {
            var call = $"{name}({string.Join(", ", parameters.Take(count).Select(parameter => NameInScripts(parameter.ParameterType)))})";
            yield return method is MethodInfo { ReturnType: var result } && result != typeof(void)
                ? [$"{call}: {NameInScripts(result)}", call]
                : [call];
        }
    }

    private static string NameInScripts(Type type)
    {
        var plain = type.IsByRef ? type.GetElementType()! : type;
        var name = LuaValueConverterFactory.For(plain).Expected.Split(" (")[0];
        return name == plain.Name ? "object" : name;
    }
}
