namespace Vrk;

/// <summary>Who speaks in a room, and who only listens.</summary>
public enum GameVoiceMemberRole
{
    Anchor = 1,
    Audience = 2,
}
