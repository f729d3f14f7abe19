/*
 * Fixes the key, value and storage types of the emoji table.
 */
namespace Orvex.ZUi;

public sealed class EmojiInfoDictionary : StoredDictionary<string, EmojiInfo, EmojiInfoStorage>;
