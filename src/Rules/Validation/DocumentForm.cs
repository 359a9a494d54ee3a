/*
 * Checks a JSON text by reading it into a record, writing that record back and comparing the two
 * trees. Read does the conversions and turns failed ones into violations; Compare walks both trees
 * together and notes each difference at its own place. The places share one list, which Read
 * returns: empty means that no difference was found.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Klavern;

/// <summary>The round-trip check: a document has the right form when it reads as its record and the record writes the same document.</summary>
internal static class DocumentForm
{
    public static IReadOnlyList<Violation> Read(string path, Type recordType, string json, out object? record)
    {
        record = null;
        var violations = new List<Violation>();
        try
        {
            record = JsonSerializer.Deserialize(json, recordType, KlavernJson.Options);
            Compare(new Place(path, violations), JsonNode.Parse(json), JsonSerializer.SerializeToNode(record, recordType, KlavernJson.Options));
        }
        catch (JsonException e)
        {
            // The exception's path starts with $, which gives way to the document's own path:
            // $.name under horse becomes horse.name.
            violations.Add(new Violation(path + e.Path?.TrimStart('$'), "cannot be read: " + e.Message));
        }
        catch (KeyNotFoundException e)
        {
            violations.Add(new Violation(path, "holds a genome of an unknown species: " + e.Message));
        }
        return violations;
    }

    private static void Compare(Place place, JsonNode? given, JsonNode? wanted)
    {
        switch (given, wanted)
        {
            case (JsonObject givenObject, JsonObject wantedObject):
                // A missing key is noted once and not descended into.
                foreach (var (key, value) in wantedObject)
                    if (place[key].Require(givenObject.ContainsKey(key), "is missing")) Compare(place[key], givenObject[key], value);
                foreach (var (key, _) in givenObject)
                    place[key].Require(wantedObject.ContainsKey(key), "is unknown");
                break;
            // Arrays of unequal length fall to the default case, which notes the whole array once
            // instead of comparing shifted items.
            case (JsonArray givenArray, JsonArray wantedArray) when givenArray.Count == wantedArray.Count:
                for (int i = 0; i < givenArray.Count; i++) Compare(place[i], givenArray[i], wantedArray[i]);
                break;
            default:
                place.Require(JsonNode.DeepEquals(given, wanted), $"has to be written {wanted?.ToJsonString(KlavernJson.Options) ?? "null"}");
                break;
        }
    }
}
