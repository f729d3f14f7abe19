namespace Orvex.ZGame;

public interface IBoneTransformAction
{
    /// <summary>Tells those who follow the bone where it is now.</summary>
    void CallActions();
}
