/*
 * A bare marker: only its presence on a target can matter.
 */
namespace DAraz;

public sealed class StringCastAttribute : Attribute;
