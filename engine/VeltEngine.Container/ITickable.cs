namespace VeltEngine.Container;

/// <summary>An entry point that is called every frame, after the behaviours' update.</summary>
public interface ITickable
{
    void Tick();
}
