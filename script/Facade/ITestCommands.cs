namespace Orvex.ZGame;

/// <summary>Commands for testers. A build that blocks them never asks for this.</summary>
public interface ITestCommands
{
    /// <summary>Puts copies of the player's model into the scene; -1 forgets them all.</summary>
    void AddLocalModel(int number);

    /// <summary>Takes memory and never gives it back.</summary>
    void AddMemoryPressure();
}
