using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What a level designer notes on a thing that can be used.</summary>
public sealed class StaticInteractiveObject : VeltBehaviour
{
    public int Index, ClassId = 1;
    public string InteractionTemplate = "", InteractionEvent = "", AdaptIKParam = "";
}
