namespace Orvex.ZUi;

/// <summary>All styles of plain texts by their names.</summary>
public sealed class ZTextStyleAsset : DataAsset
{
    const string PATH = "text_style";

    public static readonly ZTextStyle DefaultStyle = new();

    static ZTextStyleAsset? instance_;

    [SerializeField] ZTextStyleDictionary textStyleDic_ = new();

    /// <summary>Null when the build has none.</summary>
    public static ZTextStyleAsset? Instance
    {
        get
        {
            if (!instance_)
                instance_ = BuiltIn.Load<ZTextStyleAsset>(PATH);
            if (!instance_)
                ZDebug.LogError("没有找到字体风格资源");
            return instance_;
        }
    }

    public ZTextStyleDictionary TextStyleDic => textStyleDic_;
}
