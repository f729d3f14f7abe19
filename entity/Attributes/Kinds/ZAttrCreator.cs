using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Numbers the attributes of all kinds in one space and makes their holders. The two highest bits tell the kind: those of the
/// server have the first one clear, those of the client have it set, and those of models have both.
/// </summary>
public static partial class ZAttrCreator
{
    const uint LocalFlag = 0x80000000;
    const uint ModelFlags = 0xC0000000;

    public static uint ToIndex(EAttrType attrType) => (uint)attrType;

    public static uint ToIndex(EAttrLocalType attrLocalType) => (uint)attrLocalType | LocalFlag;

    public static uint ToIndex(EAttrModelType attrModelType) => (uint)attrModelType | ModelFlags;

    public static bool IsServerType(uint attrIndex) => attrIndex < LocalFlag;

    /// <summary>True for attributes of models too.</summary>
    public static bool IsLocalType(uint attrIndex) => attrIndex >= LocalFlag;

    public static bool IsModelType(uint attrIndex) => attrIndex >= ModelFlags;

    public static IAttr? CreateAttr(EAttrType attrType) => AttrCreator.CreateAttr(attrType);

    /// <summary>Null if the attribute has no holder of its own.</summary>
    public static IAttr? CreateAttr(uint attrIndex) =>
        IsServerType(attrIndex) ? CreateAttr((EAttrType)attrIndex)
        : IsModelType(attrIndex) ? CreateAttr((EAttrModelType)(attrIndex & ~ModelFlags))
        : CreateAttr((EAttrLocalType)(attrIndex & ~ModelFlags));

    /// <summary>Whether each record counts as a change, even one with the same value.</summary>
    public static bool IsForceChanged(EAttrType attr) => attr
        is EAttrType.AttrState or EAttrType.AttrActionId or EAttrType.AttrEmoteId or EAttrType.AttrMoveType or EAttrType.AttrOriginEnergy;

    /// <summary>The attribute as messages name it.</summary>
    public static string NameOf(uint attrIndex) =>
        IsServerType(attrIndex) ? ((EAttrType)attrIndex).ToString()
        : IsModelType(attrIndex) ? ((EAttrModelType)(attrIndex & ~ModelFlags)).ToString()
        : ((EAttrLocalType)(attrIndex & ~ModelFlags)).ToString();
}
