/*
 * Answers questions about furniture and flowers from the config tables. Furniture is looked up by
 * the entity's BaseId, flowers by plant type and gene. The flower index is built at the first
 * lookup and dropped on leaving a scene, so the next lookup reads the table again.
 */
using DAraz;
using Halvor;
using Orvex.Core;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class ConfigService : ZSystemBase, IConfigService
{
    Dictionary<(int Type, int Gene), int>? plantGeneDict_;

    public ConfigService(ISubscriber<OnLeaveSceneEvent> leaves) => leaves.Subscribe(_ => plantGeneDict_ = null).DisposeWith(this);

    public int GetHouseItemGroupId(HouseItemEnt entity)
    {
        if (RowOf(entity) is { } item && HousingItemsTypeBase.Rows.TryGetValue(item.Type, out var type))
            return type.GroupId;
        ZDebug.LogError("house item group id not find, baseId={0}", entity.BaseId);
        return 0;
    }

    /// <summary>
    /// Gives 0 for an unknown BaseId without logging, unlike the group lookup.
    /// </summary>
    public int GetHouseItemType(HouseItemEnt entity) => RowOf(entity)?.Type ?? 0;

    public int GetFlowerConfigId(int plantType, int geneId)
    {
        if ((plantGeneDict_ ??= ReadFlowers()).TryGetValue((plantType, geneId), out var flower))
            return flower;
        ZDebug.LogError("flower id not find, plantType={0}, geneId={1}", plantType, geneId);
        return 0;
    }

    static HousingItemsBase? RowOf(HouseItemEnt entity) => HousingItemsBase.Rows.TryGetValue(entity.BaseId, out var row) ? row : null;

    static Dictionary<(int, int), int> ReadFlowers()
    {
        var flowers = new Dictionary<(int, int), int>();
        // The first row of a pair wins. If flowers 10 and 11 both have type 3 and gene 5, the
        // lookup gives 10 and 11 is logged.
        foreach (var flower in HomeFlowerTableBase.Rows.Values)
            if (!flowers.TryAdd((flower.Type, flower.GeneNumber), flower.Id))
                ZDebug.LogError("gene number already exist, type={0}, geneNumber={1}, flowerId={2}", flower.Type, flower.GeneNumber, flower.Id);
        return flowers;
    }
}
