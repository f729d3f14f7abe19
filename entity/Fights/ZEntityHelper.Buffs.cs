namespace Orvex.ZGame;

// Buffs that only this client knows of. Entities that take none are left as they are.
partial class ZEntityHelper
{
    /// <returns>null if the buff was refused</returns>
    public static ClientBuffInfo? AddClientBuff(ZEntity self, int buffId, int userIntParam = -1, float maxLife = 0) =>
        AddClientBuffToTarget(self, self, buffId, userIntParam, maxLife);

    /// <inheritdoc cref="AddClientBuff"/>
    public static ClientBuffInfo? AddClientBuffToTarget(ZEntity? to, ZEntity? from, int buffId, int userIntParam = -1, float maxLife = 0) =>
        from == null || buffId == 0 ? null : to?.ClientBuffComp?.AddBuff(from, buffId, userIntParam, maxLife);

    /// <summary>Removes one buff.</summary>
    public static void DeleteClientBuff(ZEntity self, long buffUuid) => self.ClientBuffComp?.DeleteBuff(buffUuid);

    /// <summary>Removes the buffs of a kind.</summary>
    public static void DeleteClientBuff(ZEntity self, int buffId) => self.ClientBuffComp?.DeleteBuff(buffId);

    public static bool HasClientBuff(ZEntity self, int buffId) => self.ClientBuffComp?.HasBuff(buffId) == true;
}
