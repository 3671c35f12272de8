namespace Game.Backend;

/// <summary>One page of a long list. Pages are numbered from 1.</summary>
public sealed class PageResponseDto<T>
{
    public List<T?>? Items { get; init; }

    public int Total { get; init; }
}
