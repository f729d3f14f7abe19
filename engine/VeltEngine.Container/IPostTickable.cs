namespace VeltEngine.Container;

/// <summary>An entry point that is called every frame, after all ticks and before any late update.</summary>
public interface IPostTickable
{
    void PostTick();
}
