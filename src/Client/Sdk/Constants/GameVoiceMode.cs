/*
 * Fixes a number for each voice mode; 3 is not assigned.
 */
namespace Vrk;

public enum GameVoiceMode
{
    RealTime = 0,
    Messages = 1,
    Translation = 2,
    HighQuality = 4,
}
