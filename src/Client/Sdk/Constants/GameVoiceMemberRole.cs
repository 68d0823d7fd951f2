namespace Vrk;

/// <summary>Whether a member can speak in a room or only listen.</summary>
public enum GameVoiceMemberRole
{
    Anchor = 1,
    Audience = 2,
}
