namespace Orvex.ZGame;

// What draws and pushes the player: wells of gravity, belts that carry, ties to others.
partial class MoveModuleComp
{
    /// <summary>Whether anything may push the entity.</summary>
    public bool CheckExternalForce() => false;

    void UpdateExternalForce() => Host.ResetAttrForce();
}
