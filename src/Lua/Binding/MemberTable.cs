using System.Collections.Concurrent;
using System.Reflection;

namespace Lua;

/// <summary>
/// What scripts see of a host class: its public members by name. Each is compiled when a script first uses it, once for
/// all states.
/// </summary>
internal sealed class MemberTable
{
    private const BindingFlags Visible = BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.FlattenHierarchy;

    private static readonly ConcurrentDictionary<Type, MemberTable> Tables = new();

    private readonly Type type;
    private readonly Dictionary<string, Member?> found = [];

    private MemberTable(Type type) => this.type = type;

    public static MemberTable Of(Type type) => Tables.GetOrAdd(type, static type => new MemberTable(type));

    public Member? Find(string name)
    {
        if (found.TryGetValue(name, out var member))
            return member;
        member = Named(name).Where(IsForScripts).ToArray() is { Length: > 0 } same ? Make(same) : Special(name);
        if (member is not null)
            found[name] = member;
        return member;
    }

    /// <summary>What scripts use and the class itself does not have.</summary>
    private Member? Special(string name) => name switch
    {
        "IntToEnum" when type.IsEnum => new Member(MemberKind.Method, KeepNumber),
        "[]" => Collections.EntryReader(type),
        _ => null,
    };

    /// <summary>Enum values are numbers to the scripts already.</summary>
    private static int KeepNumber(LuaState state)
    {
        state.Push(state.Argument<long>(1, "value"));
        return 1;
    }

    private static Member Make(MemberInfo[] same) => same[0] switch
    {
        FieldInfo { IsLiteral: true } constant => new Member(MemberKind.Constant, AccessorCompiler.Reader(constant)),
        FieldInfo { IsInitOnly: true } or PropertyInfo { SetMethod: not { IsPublic: true } } =>
            new Member(MemberKind.Value, AccessorCompiler.Reader(same[0])),
        PropertyInfo { GetMethod: not { IsPublic: true } } => new Member(MemberKind.Value, null, () => AccessorCompiler.Writer(same[0])),
        FieldInfo or PropertyInfo =>
            new Member(MemberKind.Value, AccessorCompiler.Reader(same[0]), () => AccessorCompiler.Writer(same[0])),
        _ => new Member(MemberKind.Method, CallTo([.. same.Cast<MethodBase>()])),
    };

    private static Accessor CallTo(MethodBase[] forms) => forms.Length == 1 ? AccessorCompiler.Call(forms[0]) : new Overloads(forms).Call;

    /// <summary>
    /// Constructors are "New"; an indexer is ".geti" and ".seti". Only those of the name are looked at: a soldier's class has hundreds.
    /// </summary>
    private IEnumerable<MemberInfo> Named(string name) => name switch
    {
        "New" => type.GetConstructors(),
        ".geti" => Called("get_Item"),
        ".seti" => Called("set_Item"),
        "get_Item" or "set_Item" => [],
        _ => Called(name).Where(member => member.Name == name),
    };

    /// <summary>An array has its indexer from the list it also is.</summary>
    private IEnumerable<MemberInfo> Called(string name) => !type.IsArray ? type.GetMember(name, Visible)
        : type.GetMember(name, Visible).Concat(typeof(IList<>).MakeGenericType(type.GetElementType()!).GetMember(name, Visible));

    private bool IsForScripts(MemberInfo member) => !member.IsDefined(typeof(HideFromScriptsAttribute)) && member switch
    {
        ConstructorInfo constructor => !type.IsAbstract && CanBeCalled(constructor),
        MethodInfo method => !method.IsGenericMethod && CanBeCalled(method) && CanCarry(method.ReturnType),
        PropertyInfo property => property.GetIndexParameters().Length == 0 && CanCarry(property.PropertyType),
        FieldInfo field => CanCarry(field.FieldType),
        _ => false,
    };

    private static bool CanBeCalled(MethodBase method) =>
        method.GetParameters().All(p => CanCarry(p.ParameterType.IsByRef ? p.ParameterType.GetElementType()! : p.ParameterType));

    private static bool CanCarry(Type type) => !type.IsByRefLike && !type.IsPointer && !type.IsByRef && !type.IsFunctionPointer;
}
