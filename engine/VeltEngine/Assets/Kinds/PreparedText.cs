/*
 * Keeps the bytes until Create wraps them in a LoadedText.
 */
namespace VeltEngine;

sealed class PreparedText(byte[] content) : PreparedAsset
{
    public override VeltObject Create() => new LoadedText(content);
}
