/*
 * Sets furniture to Destroyed; undo restores the state handed in, as none is read here.
 */
using Orvex.Utility;

namespace Orvex.ZGame.Home;

/// <param name="state">the one before</param>
sealed class DestroyCommand(HouseItemEnt entity, EEntityState state) : Command
{
    public override void Excute() => entity.SetEntityState(EEntityState.Destroyed);

    public override void Undo() => entity.SetEntityState(state);
}
