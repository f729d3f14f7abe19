namespace Orvex.ZGame;

/// <summary>Buffs that only this client knows of.</summary>
public interface IClientBuffs
{
    /// <summary>Null when the buff is unknown or refused.</summary>
    ClientBuff? AddClientBuff(IActor self, int buffId, int userIntParam = -1, float maxLife = 0);

    /// <summary>Removes one buff.</summary>
    void DeleteClientBuff(IActor self, long buffUuid);

    /// <summary>Removes the buffs of a kind.</summary>
    void DeleteClientBuff(IActor self, int buffId);
}
