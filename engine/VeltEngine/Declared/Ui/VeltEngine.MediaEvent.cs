/*
 * States reported by a media player; Ready is zero, the default.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public enum MediaEvent { Ready, Started, Finished, Error }
