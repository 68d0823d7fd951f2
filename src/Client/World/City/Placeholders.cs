using Engine;

namespace GameHost;

/// <summary>Does nothing; scenes may carry it.</summary>
public sealed class CityCamController : Component;

/// <summary>Does nothing; scenes may carry it.</summary>
public sealed class CameraDrag : Component;
