/*
 * Links a static interaction to its object id and position id.
 */
namespace Orvex.ZGame;

public struct StaticInteractionInfoComponent
{
    public int ObjId;
    public int PosId;
}
