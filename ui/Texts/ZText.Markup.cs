using System.Text.RegularExpressions;
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

// Links, lines below words and emoji, for texts that allow them.
partial class ZText : IPointerClickHandler
{
    const string Placeholder = "M";

    /// <summary>Width of an emoji's picture.</summary>
    const int kEmojiSize_ = 32;

    [SerializeField] bool isUseCustomRichText_;

    /// <summary>By their places in <see cref="outputText_"/>.</summary>
    ZDictionary<int, EmojiInfo>? emojiDict_;

    /// <summary>What is laid out for <see cref="parsedText_"/>.</summary>
    string outputText_ = "";
    string? parsedText_;
    ZVeltEventString? onHrefClick_;

    protected override ReadOnlySpan<char> Shown => isUseCustomRichText_ ? GetShownMarkup() : base.Shown;

    /// <param name="func">Gets the name of the link that is clicked on.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => (onHrefClick_ ??= new()).AddListener(func, clear);

    public void RemoveAllListeners() => onHrefClick_?.RemoveAllListeners();

    public void OnPointerClick(PointerEventData eventData)
    {
        if (FindLink(eventData.Position, eventData.PressCamera) is >= 0 and var link)
            onHrefClick_?.Invoke(TextInfo.Links[link].Id);
    }

    string GetShownMarkup()
    {
        var said = text;
        if (emojiDict_ != null && ReferenceEquals(said, parsedText_))
            return outputText_;
        parsedText_ = said;
        emojiDict_ ??= ZDictionary<int, EmojiInfo>.Rent();
        emojiDict_.Clear();
        var removed = 0;
        return outputText_ = Emoji().Replace(said.Replace("<line>", "<u>").Replace("</line>", "</u>"), match =>
        {
            if (EmojiMgr.Instance.EmojiAssets?.EmojiCollection.TryGetValue(match.Groups[1].Value, out var emoji) is not true)
                return match.Value;
            emojiDict_[match.Index - removed] = emoji;
            removed += match.Length - Placeholder.Length;
            return Placeholder;
        });
    }

    /// <summary>Each takes the place of a letter, as a square.</summary>
    void DrawEmoji(UIMesh m)
    {
        if (emojiDict_ is not { Count: > 0 })
            return;
        for (var i = 0; i < TextInfo.CharacterCount; i++)
        {
            ref readonly var letter = ref TextInfo.Characters[i];
            if (!letter.IsVisible || !emojiDict_.TryGetValue(letter.Place, out var emoji))
                continue;
            var middle = (letter.BottomLeft + letter.TopRight) / 2;
            var half = (letter.BottomRight.X - letter.BottomLeft.X) / 2;
            // Neighbours in the picture must not show at the edge.
            var edge = emoji.size / kEmojiSize_ * 0.5f;
            var (min, max) = (new Vector2(emoji.x + edge, emoji.y + edge), new Vector2(emoji.x + emoji.size - edge, emoji.y + emoji.size - edge));
            for (var corner = 0; corner < 4; corner++)
            {
                var (isRight, isTop) = (corner >= 2, corner is 1 or 2);
                m.Get(letter.VertexIndex + corner, out var vertex);
                vertex.Position = middle + new Vector3(isRight ? half : -half, isTop ? half : -half);
                (vertex.Uv0.Z, vertex.Uv0.W) = (isRight ? max.X : min.X, isTop ? max.Y : min.Y);
                m.Set(letter.VertexIndex + corner, vertex);
            }
        }
    }

    [GeneratedRegex(@"<emoji=([^>\n\s]+)>")]
    private static partial Regex Emoji();

    [GeneratedRegex(@"</?line>|</?link(=[^>\n]+)?>")]
    private static partial Regex LinksAndLines();
}
