/*
 * Keeps the font's bytes until Create passes them on.
 */
namespace VeltEngine;

sealed class PreparedFont(byte[] content, string address) : PreparedAsset
{
    public override VeltObject Create() => new Font(address, content);
}
