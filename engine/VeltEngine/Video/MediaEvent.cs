/*
 * Names the moments that a MediaPlayer reports through its Events.
 */
namespace VeltEngine;

public enum MediaEvent { Ready, Started, Finished, Error }
