namespace Orvex.ZGame;

/// <summary>A state that goes on while its character gets on a mount or off it.</summary>
public interface IRideLifecycle
{
    void OnRideUp();
    void OnRiding() { }
    void OnRideDown();
    void OnRideEnd() { }
}
