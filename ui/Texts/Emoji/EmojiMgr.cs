using ZResource;

namespace Orvex.ZUi;

/// <summary>Keeps the table of emoji as long as the game runs.</summary>
public sealed class EmojiMgr : ZSingleton<EmojiMgr>, ILifecycle, IInitAsync
{
    const string Address = "ui/emoji/emoji";

    EmojiAssets? emojiAssets_;

    /// <summary>Null when there is none.</summary>
    public EmojiAssets? EmojiAssets => emojiAssets_;

    public void Init() { }

    public async VeltTask InitAsync()
    {
        if (!emojiAssets_)
            emojiAssets_ = await ZResLoader.Instance.LoadAssetAsync<EmojiAssets>(Address, ZCancelSource.NeverCancelToken);
    }

    public void UnInit() => ZResLoader.Instance.ReleaseAsset(ref emojiAssets_);
}
