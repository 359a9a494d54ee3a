/*
 * Copies the given resources into its own list, so later changes to the source sequence don't
 * show.
 */
namespace Klavern;

public sealed class ResourceList(params IEnumerable<Resource> resources)
{
    public List<Resource> Resources { get; } = [.. resources];
}
