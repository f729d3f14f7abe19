namespace Orvex.ZGame;

/// <summary>Commands for testers. A build that blocks them never asks for this.</summary>
public interface ITestCommands
{
    /// <param name="uuid">of the target; the player without it</param>
    void AddClientBuff(int buffId, long uuid);

    /// <inheritdoc cref="AddClientBuff"/>
    void DelClientBuff(int buffId, long uuid);

    void SwitchEntityShowState(long uuid, int showState);

    /// <summary>Puts copies of the player's model into the scene; -1 forgets them all.</summary>
    void AddLocalModel(int number);

    /// <summary>Takes memory and never gives it back.</summary>
    void AddMemoryPressure();
}
