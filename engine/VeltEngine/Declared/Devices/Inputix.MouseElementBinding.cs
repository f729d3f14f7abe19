/*
 * Ties a mouse element to an action id and a repeat rate.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public record struct MouseElementBinding(int ActionId, float RepeatRate);
