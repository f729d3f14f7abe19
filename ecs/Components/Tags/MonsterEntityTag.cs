namespace Orvex.ZGame;

public struct MonsterEntityTag;
