using System.Collections.Concurrent;
using System.Reflection;

namespace Lua;

/// <summary>
/// The public members of a host class by name. Each is compiled when a script first uses it, and shared by all Lua states.
/// </summary>
internal sealed class ScriptVisibleMemberTable
{
    private const BindingFlags Visible = BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.FlattenHierarchy;

    private static readonly ConcurrentDictionary<Type, ScriptVisibleMemberTable> Tables = new();

    private readonly Type type;
    private readonly Dictionary<string, ScriptVisibleMember?> members = [];

    private ScriptVisibleMemberTable(Type type) => this.type = type;

    /// <summary>All members that scripts can use, inherited ones included.</summary>
    public IEnumerable<MemberInfo> All => type.GetMembers(Visible).Where(IsVisibleToScripts);

    public static ScriptVisibleMemberTable Of(Type type) => Tables.GetOrAdd(type, static type => new ScriptVisibleMemberTable(type));

    public ScriptVisibleMember? Find(string name)
    {
        if (members.TryGetValue(name, out var member))
            return member;
        member = MembersNamed(name).Where(IsVisibleToScripts).ToArray() is { Length: > 0 } same ? CreateMember(same) : FindBuiltIn(name);
        if (member is not null)
            members[name] = member;
        return member;
    }

    /// <summary>
    /// Finds a member that scripts can use although the host class does not declare it, such as "IntToEnum" of an
    /// enum. Null if none has this name.
    /// </summary>
    private ScriptVisibleMember? FindBuiltIn(string name) => name switch
    {
        "IntToEnum" when type.IsEnum => new ScriptVisibleMember(ScriptVisibleMemberKind.Method, ReturnArgument),
        "[]" => Collections.EntryReader(type),
        _ => null,
    };

    /// <summary>
    /// Host function "IntToEnum" of enum types, by which scripts convert a number. Its Lua result is the unchanged argument, because
    /// scripts see enum values as numbers anyway. The C# return value is the number of Lua results.
    /// </summary>
    private static int ReturnArgument(LuaState state)
    {
        state.Push(state.Argument<long>(1, "value"));
        return 1;
    }

    private static ScriptVisibleMember CreateMember(MemberInfo[] members) => members[0] switch
    {
        FieldInfo { IsLiteral: true } constant =>
            new ScriptVisibleMember(ScriptVisibleMemberKind.Constant, ScriptBindingCompiler.CompileReader(constant)),
        FieldInfo { IsInitOnly: true } or PropertyInfo { SetMethod: not { IsPublic: true } } =>
            new ScriptVisibleMember(ScriptVisibleMemberKind.Value, ScriptBindingCompiler.CompileReader(members[0])),
        PropertyInfo { GetMethod: not { IsPublic: true } } =>
            new ScriptVisibleMember(ScriptVisibleMemberKind.Value, null, () => ScriptBindingCompiler.CompileWriter(members[0])),
        FieldInfo or PropertyInfo => new ScriptVisibleMember(
            ScriptVisibleMemberKind.Value, ScriptBindingCompiler.CompileReader(members[0]),
            () => ScriptBindingCompiler.CompileWriter(members[0])),
        _ => new ScriptVisibleMember(ScriptVisibleMemberKind.Method, CreateCall([.. members.Cast<MethodBase>()])),
    };

    private static HostFunctionBody CreateCall(MethodBase[] overloads) =>
        overloads.Length == 1 ? ScriptBindingCompiler.CompileCall(overloads[0]) : new OverloadSet(overloads).Call;

    /// <summary>
    /// Finds the members that scripts call by this name: "New" is a constructor, and ".geti" and ".seti" read and write an indexer. Only
    /// members of this name are reflected on, because a soldier's class has hundreds.
    /// </summary>
    private IEnumerable<MemberInfo> MembersNamed(string name) => name switch
    {
        "New" => type.GetConstructors(),
        ".geti" => FindMembers("get_Item"),
        ".seti" => FindMembers("set_Item"),
        "get_Item" or "set_Item" => [],
        _ => FindMembers(name).Where(member => member.Name == name),
    };

    /// <summary>Returns the public members that have this name in C#. For an array, these include the indexer of IList.</summary>
    private IEnumerable<MemberInfo> FindMembers(string name) => !type.IsArray
        ? type.GetMember(name, Visible)
        : type.GetMember(name, Visible).Concat(typeof(IList<>).MakeGenericType(type.GetElementType()!).GetMember(name, Visible));

    private bool IsVisibleToScripts(MemberInfo member) => !member.IsDefined(typeof(HideFromScriptsAttribute)) && member switch
    {
        ConstructorInfo constructor => !type.IsAbstract && CanBeCalled(constructor),
        MethodInfo method => !method.IsGenericMethod && CanBeCalled(method) && CanConvert(method.ReturnType),
        PropertyInfo property => property.GetIndexParameters().Length == 0 && CanConvert(property.PropertyType),
        FieldInfo field => CanConvert(field.FieldType),
        _ => false,
    };

    private static bool CanBeCalled(MethodBase method) =>
        method.GetParameters().All(p => CanConvert(p.ParameterType.IsByRef ? p.ParameterType.GetElementType()! : p.ParameterType));

    private static bool CanConvert(Type type) => !type.IsByRefLike && !type.IsPointer && !type.IsByRef && !type.IsFunctionPointer;
}
