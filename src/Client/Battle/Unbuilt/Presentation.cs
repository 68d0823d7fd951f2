namespace GameHost;

public partial class BattlePrefabManager;
public partial class EffectManager : Engine.Component;
public partial class UIPanelManager : Engine.Component;
public partial class ShaderColorController : Engine.Component;
public partial class CorpConfigBehaviour : Engine.Component;
