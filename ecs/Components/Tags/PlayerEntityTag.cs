namespace Orvex.ZGame;

public struct PlayerEntityTag;
