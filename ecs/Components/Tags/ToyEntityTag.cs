namespace Orvex.ZGame;

public struct ToyEntityTag;
