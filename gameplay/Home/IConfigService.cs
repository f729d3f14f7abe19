namespace Orvex.ZGame.Home;

/// <summary>What the tables say of furniture and flowers.</summary>
public interface IConfigService
{
    /// <summary>What it does, as a number of <see cref="Zproto.EEnumStructureType"/>; 0 if nobody knows.</summary>
    int GetHouseItemGroupId(HouseItemEnt entity);

    int GetHouseItemType(HouseItemEnt entity);

    /// <returns>0 if there is no such flower</returns>
    int GetFlowerConfigId(int plantType, int geneId);
}
