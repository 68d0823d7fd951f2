namespace GameHost;

/// <summary>A helper of one soldier that wants to hear from the <see cref="BattleProviderManager"/> that holds it.</summary>
public interface IBattleProvider
{
    void OnInitProvider() { }

    void UpdateProvider() { }

    void OnRegisterCUnit(CUnit _unit);
}
