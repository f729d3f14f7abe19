using DAraz;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

public sealed partial class ZAttrCollection
{
    /// <summary>Applies records of the server. One that fails is logged and the others go on.</summary>
    /// <param name="resetServerAttr">the records are a full set: what is missing in them is gone</param>
    public void ParseProto(AttrCollection? pbAttrCollection, bool resetServerAttr = false)
    {
        if (resetServerAttr)
            ResetServerAttrs();
        if (pbAttrCollection == null)
            return;
        for (int i = 0, count = pbAttrCollection.Attrs.Count; i < count; i++)
            Parse(pbAttrCollection.Attrs[i]);
        for (int i = 0, count = pbAttrCollection.MapAttrs.Count; i < count; i++)
            Parse(pbAttrCollection.MapAttrs[i]);
    }

    void Parse(Attr record)
    {
        var type = (EAttrType)record.Id;
        try
        {
            if (record.Id >= 0 && Filter?.Next(Host!, record) == false)
                return;
            var attrIndex = ZAttrCreator.ToIndex(type);
            // A negative id would be the index of an attribute that only the client sets.
            if (record.Id < 0 || !TryGetToSet(attrIndex, out var attr))
            {
                ZDebug.LogError("attrType is not defined in ZAttrMgr, enum={0}", type);
                return;
            }
            if ((attr.ParseProto(record) || ZAttrCreator.IsForceChanged(type)) && Announce(attr))
                Host!.OnAttrChanged(attrIndex);
        }
        catch (Exception e)
        {
            ZDebug.LogError("ParseProto Exception, enum={0}, attrIndex={1}, exceptionMsg={2}", type, record.Id, e.Message);
        }
    }

    void Parse(MapAttr record)
    {
        var type = (EAttrType)record.Id;
        try
        {
            if (Filter?.NextMap(Host!, record) == true)
                ZDebug.LogError("not find map attr filter, EAttrType={0}", type);
        }
        catch (Exception e)
        {
            ZDebug.LogError("ParseProto Exception, enum={0}, attrIndex={1}, exceptionMsg={2}", type, record.Id, e.Message);
        }
    }

    void ResetServerAttrs()
    {
        Host!.OnAttrReset();
        // Watchers that run at once may write attributes that are not held yet.
        var set = ZList<IAttrBase>.Rent(32);
        foreach (var (attrIndex, attr) in cacheSlim_)
            if (ZAttrCreator.IsServerType(attrIndex) && set_.Has(layout_.Find(attrIndex)) && !attr.IsDefault)
                set.Add(attr);
        foreach (var attr in set)
        {
            hasAttrChanged_ = true;
            try
            {
                attr.ResetValue(true);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "A watcher failed at a reset");
            }
        }
        ZList.Return(ref set!);
    }
}
