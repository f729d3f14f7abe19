/*
 * Keeps the model's default emote as an integer, 0 until set.
 */
namespace Orvex.ZGame;

public struct ModelAttrDefaultEmote
{
    public int Value;
}
