/*
 * A behaviour that adds no members to its base class.
 */
using VeltEngine;

namespace Orvex.ZGame;

public sealed class ZDynamicBoneTemplateDebug : VeltBehaviour;
