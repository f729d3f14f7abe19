/*
 * Reads world attributes by EAttrType or EAttrLocalType key; only the local ones can be set or
 * deleted.
 */
using Zproto;

namespace Orvex.ZGame;

public interface IWorldAttr
{
    T GetWorldAttr<T>(EAttrType attrType);

    T GetWorldAttr<T>(EAttrLocalType attrType);

    void SetWorldAttr<T>(EAttrLocalType attrType, T value, bool forceChange = false);

    void DelWorldAttr(EAttrLocalType attrType);
}
