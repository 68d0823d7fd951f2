using Engine;

namespace GameHost;

/// <summary>Does nothing; exists for scenes that contain it.</summary>
public sealed class CityCamController : Component;

/// <summary>Does nothing; exists for scenes that contain it.</summary>
public sealed class CameraDrag : Component;
