/*
 * Holds no data or behaviour; it can only be there or not.
 */
namespace Orvex.ZGame;

public sealed class DynamicboneAuthoring : VeltBehaviour;
