namespace Halvor.Plugins;

/// <summary>Tells plugins about the program's life.</summary>
public interface IGameLifeCycleEvents
{
    event Action<bool>? OnFocus;
    event Action? OnInit;
    event Action? OnTerminal;
    event Action<float>? OnUpdate;
}
