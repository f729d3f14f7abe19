using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>How the entity stands to the local player.</summary>
[NotifyChanged]
public struct CampWithPlayerComponent
{
    public ECampRelation Value;
}
