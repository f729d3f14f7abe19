namespace Orvex.ZGame;

/// <summary>What others ask about the dungeon that the player is in.</summary>
public interface IDungeonDataService
{
    /// <summary>The photos on the guild's screens; null without a guild.</summary>
    IReadOnlyDictionary<int, Zproto.UnionEScreenInfo>? GetDungeonUnionEScreenInfo();

    /// <summary>The rules by which the dead are helped up; null where the dungeon has none of its own.</summary>
    IReadOnlyList<int>? GetReviveIds();
}
