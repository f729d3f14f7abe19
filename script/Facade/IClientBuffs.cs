namespace Orvex.ZGame;

/// <summary>Buffs that only this client knows of.</summary>
public interface IClientBuffs
{
    /// <summary>Null when the buff is unknown or refused.</summary>
    ClientBuff? AddClientBuff(ZEntity self, int buffId, int userIntParam = -1, float maxLife = 0);

    /// <summary>Removes one buff.</summary>
    void DeleteClientBuff(ZEntity self, long buffUuid);

    /// <summary>Removes the buffs of a kind.</summary>
    void DeleteClientBuff(ZEntity self, int buffId);
}
