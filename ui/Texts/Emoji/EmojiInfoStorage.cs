/*
 * Names the storage type that the emoji table uses for values.
 */
namespace Orvex.ZUi;

public sealed class EmojiInfoStorage : ValueStorage<EmojiInfo>;
