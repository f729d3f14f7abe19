namespace Orvex.ZGame;

/// <summary>How far a camera zooms and nods that looks all around, in degrees.</summary>
public static class Camera360PhotoData
{
    public const float MAX_FOV = 60, MIN_FOV = 10, ORG_FOV = 30, FOV_CHANGE_SPEED = 2, ORG_ROT_Y = 0, MAX_ROT_Y = 89, MIN_ROT_Y = -89;
}
