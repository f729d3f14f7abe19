namespace Orvex.ZInput;

public interface IPlayerInputController
{
    /// <summary>Where the player wants to go: to the right and to the front, of length 1 or zero.</summary>
    Vector2 InputDir { get; }
}
