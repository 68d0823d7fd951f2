/*
 * Declares the poses as virtual methods that return a bool, so that a unit type can override each
 * one separately. The bodies here throw NotImplementedException, so a call succeeds only on a type
 * that overrides it.
 */
namespace GameHost;

/// <summary>How he stands before, at the beginning of and after the fight.</summary>
public partial class CUnit
{
    public virtual bool ShowIdle(bool enbled, bool nSupport) => throw new NotImplementedException();

    public virtual bool ShowFightIdle(bool enbled, bool nSupport) => throw new NotImplementedException();

    public virtual bool ShowBorn(bool enbled) => throw new NotImplementedException();

    public virtual bool ShowFail() => throw new NotImplementedException();

    public virtual bool ShowVictory() => throw new NotImplementedException();

    public virtual bool PlayRoars(float intervalTime, string animantionName) => throw new NotImplementedException();
}
