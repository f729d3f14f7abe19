namespace Orvex.ZGame;

public struct NpcEntityTag;
