namespace Halvor.Plugins;

/// <summary>A plugin that takes part in the program's life.</summary>
public interface IGameLifeCycle
{
    void OnGameInit();
    void OnGameUpdate(float deltaTime);
    void OnGameFocus(bool isFocus);
    void OnGameTerminal();
}
