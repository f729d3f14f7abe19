using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class HouseItemFuncSystem(IConfigService configService) : ZSystemBase, IHouseItemFuncService
{
    public void InitFuncData(HouseItemEnt entity, Structure structure) => UpdateFuncData(entity, structure);

    public void UpdateFuncData(HouseItemEnt entity, Structure structure)
    {
        using var data = AttrComponentUtil.GetWriter<HouseItemFuncDataComponent>(entity);
        data.Value.Structure = structure;
        data.Value.StructureType = (EEnumStructureType)configService.GetHouseItemGroupId(entity);
        data.Value.SubType = configService.GetHouseItemType(entity);
    }
}
