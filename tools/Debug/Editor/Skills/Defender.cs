using Orvex.ZGame;
using VeltEngine;

namespace Magic;

/// <summary>Whom a skill strikes while it is tried.</summary>
public sealed class Defender
{
    public int index;
    public Scenode? scenode;
    public ZModel? model;
}
