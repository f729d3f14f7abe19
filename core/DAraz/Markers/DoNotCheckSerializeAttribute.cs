/*
 * Marks any kind of target, without carrying data of its own.
 */
namespace DAraz.Misc;

public sealed class DoNotCheckSerializeAttribute : Attribute;
