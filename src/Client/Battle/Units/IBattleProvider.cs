namespace GameHost;

/// <summary>A helper object of one soldier that gets callbacks from the <see cref="BattleProviderManager"/> holding it.</summary>
public interface IBattleProvider
{
    void OnInitProvider() { }

    void UpdateProvider() { }

    void OnRegisterCUnit(CUnit _unit);
}
