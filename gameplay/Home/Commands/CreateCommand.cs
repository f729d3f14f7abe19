/*
 * Puts furniture into the given state, and undoes that by setting it to Destroyed.
 */
using Orvex.Utility;

namespace Orvex.ZGame.Home;

sealed class CreateCommand(HouseItemEnt entity, EEntityState state) : Command
{
    public override void Excute() => entity.SetEntityState(state);

    public override void Undo() => entity.SetEntityState(EEntityState.Destroyed);
}
