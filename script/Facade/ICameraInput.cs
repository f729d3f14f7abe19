namespace Orvex.ZGame;

/// <summary>How the player moves the camera.</summary>
public interface ICameraInput
{
    void Zoom(float value);
    void Rotation(Vector2 dir);
}
