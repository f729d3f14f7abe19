/*
 * Finds the armband for the host's AttrShowRankStar and sets it on the model, at creation and on
 * each change. The star leads to a season rank row, its RankId to an armband id, and that id to
 * the armband row.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Characters wear the armband of the rank that they show.</summary>
public sealed class ShowRankStarAttrWatcher : ZEntityAttrWatcher
{
    const string ARM_BAND_RES = "ch_c_armband_bizhang";

    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrShowRankStar)];

    /// <summary>Armbands by rank.</summary>
    static Dictionary<int, int>? rankArmbandDict_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    /// <summary>
    /// The attribute is written even when no armband is found, so that the one of an earlier rank
    /// does not stay.
    /// </summary>
    public override void OnAttrChanged() => Host.Model?.SetAttr(EAttrModelType.EModelCMountArmBand,
        ArmbandOf((int)Host.GetAttr<uint>(EAttrType.AttrShowRankStar)) is { } armband
            ? new ModelArmbandEffectData(ARM_BAND_RES, armband.MaterialPath, armband.TexturePath)
            : new ModelArmbandEffectData("", "", ""));

    static SeasonRankArmbandTableBase? ArmbandOf(int star)
    {
        var ranks = SeasonRankTableBase.Rows;
        // Built on first use and shared by all watchers. Several stars can have one RankId, and
        // the first row with a reward counts: a star whose own ArmbandReward is 0 still gets its
        // rank's armband.
        if (rankArmbandDict_ == null)
        {
            rankArmbandDict_ = [];
            foreach (var (_, rank) in ranks)
                if (rank.ArmbandReward >= 1)
                    rankArmbandDict_.TryAdd(rank.RankId, rank.ArmbandReward);
        }
        return star >= 1 && ranks.TryGetValue(star, out var shown) && rankArmbandDict_.TryGetValue(shown.RankId, out var id)
            && SeasonRankArmbandTableBase.Rows.TryGetValue(id, out var armband) ? armband : null;
    }
}
