/*
 * Binds one element of a controller kind to an action, with Negative counting in equality.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public record struct ElementAssignment(ControllerKind Kind, int Element, int Action, bool Negative);
