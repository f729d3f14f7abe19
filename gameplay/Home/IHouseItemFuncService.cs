using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>What furniture does besides standing there, as the server tells.</summary>
public interface IHouseItemFuncService
{
    void InitFuncData(HouseItemEnt entity, Structure structure);

    void UpdateFuncData(HouseItemEnt entity, Structure structure);
}
