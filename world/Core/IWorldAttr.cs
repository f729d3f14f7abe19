using Zproto;

namespace Orvex.ZGame;

/// <summary>The attributes of the world, for those who do not need the world itself.</summary>
public interface IWorldAttr
{
    T GetWorldAttr<T>(EAttrType attrType);

    T GetWorldAttr<T>(EAttrLocalType attrType);

    void SetWorldAttr<T>(EAttrLocalType attrType, T value, bool forceChange = false);

    void DelWorldAttr(EAttrLocalType attrType);
}
