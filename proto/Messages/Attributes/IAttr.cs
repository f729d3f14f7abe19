namespace Zproto;

public interface IAttr : IAttrBase
{
    /// <summary>Takes the value of a server's record; true when that changed something.</summary>
    bool ParseProto(Attr attrPb);

    void BindWatcher(IAttrWatcher watcher);

    void UnbindWatcher(IAttrWatcher watcher);

    /// <summary>Tells the watchers.</summary>
    void MarkChanged();
}
