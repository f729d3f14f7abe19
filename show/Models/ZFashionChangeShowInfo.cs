/*
 * Sets the host's EModelBuffFashionID to the record's clothes on show, and on stop to those of the
 * show that FindOther gives, or to none.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Other clothes for a while.</summary>
public sealed class ZFashionChangeShowInfo : ZShowInfo<ZFashionChangeShowInfo, FashionChangeData>
{
    const int Male = 1;

    /// <summary>
    /// Any gender but 1 gets the female list.
    /// </summary>
    List<int> Clothes => Host!.GetAttr<int>(EAttrType.AttrGender) == Male ? Data.Share.MaleFashionIdList : Data.Share.FeMaleFashionIdList;

    protected override void OnShow() => Wear(Clothes);

    protected override void OnStop() => Wear(FindOther()?.Clothes ?? []);

    void Wear(List<int> clothes)
    {
        // The ids travel in a rented list, which goes back once the attribute is set.
        var ids = ZList<int>.Rent();
        foreach (var id in clothes)
            ids.Add(id);
        Host!.SetAttr(EAttrModelType.EModelBuffFashionID, ids);
        ZList<int>.Return(ref ids!);
    }
}
