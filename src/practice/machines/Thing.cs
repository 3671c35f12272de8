using SkiaSharp;

namespace Practice.Machines;

/// <summary>Something in front of the camera: how far away, which part of the picture it may touch, and how to draw it.</summary>
readonly record struct Thing(float Distance, SKRect Bounds, Action Draw);
