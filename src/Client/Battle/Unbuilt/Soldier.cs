namespace GameHost;

public partial class CunitBase : Engine.Component;
public partial class CUnit : CunitBase;
public partial class StatusManager : Engine.Component;
public partial class CProjectile : Engine.Component;
public partial class CHero;
