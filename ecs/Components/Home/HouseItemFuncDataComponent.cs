/*
 * Collects what a house item does: structure, planting, farmland and lamplight states, and
 * material. The structure and the plant model are references, null until set.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame.Home;

[NotifyChanged]
public struct HouseItemFuncDataComponent
{
    public Structure? Structure;
    public EEnumStructureType StructureType;
    public int SubType;
    public int SeedId;
    public int PlantType;
    public int GeneId;
    public bool NeedWater;
    public EFarmlandState FarmlandState;
    public ZPureEntity? PlantModel;
    public EHomelandLamplightState LamplightState;
    public int MaterialId;
    public int MaterialItemId;
}
