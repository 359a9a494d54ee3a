using System.Numerics;

namespace Klavern.Engine;

/// <summary>Adds helpers for nodes, their children and rectangles to <see cref="BkUtils"/>.</summary>
public static class BkUtilsNodes
{
    extension(BkUtils)
    {
        public static void SetLocalPosX(Node node, float value) => node.LocalPosition = node.LocalPosition with { X = value };
        public static void SetLocalPosY(Node node, float value) => node.LocalPosition = node.LocalPosition with { Y = value };
        public static void SetLocalPosZ(Node node, float value) => node.LocalPosition = node.LocalPosition with { Z = value };
        public static void SetLocalRotationX(Node node, float degrees) => node.LocalEulerAngles = node.LocalEulerAngles with { X = degrees };
        public static void SetLocalRotationY(Node node, float degrees) => node.LocalEulerAngles = node.LocalEulerAngles with { Y = degrees };
        public static void SetLocalRotationZ(Node node, float degrees) => node.LocalEulerAngles = node.LocalEulerAngles with { Z = degrees };
        public static void SetLocalScale(Node node, float scale) => node.LocalScale = new Vector3(scale);

        public static void ResetToZero(Node node, bool resetScale = false)
        {
            node.LocalPosition = Vector3.Zero;
            node.LocalRotation = Quaternion.Identity;
            if (resetScale) node.LocalScale = Vector3.One;
        }

        /// <summary>The children are gone for every search and layout from this call on.</summary>
        public static void DeleteChildren(Node node) => BkUtils.ClearObjectList(BkUtils.GetChildren(node));

        /// <summary>The same as <see cref="DeleteChildren"/>, which leaves no child either.</summary>
        public static void DeleteChildrenImmediately(Node node) => BkUtils.DeleteChildren(node);

        public static Node[] GetChildren(Node node) => [.. node.Children];

        /// <summary>The node itself and all below it, inactive ones included; with a tag, only those that carry exactly it.</summary>
        public static Node[] GetChildrenRecursive(Node node, string matchingTag = "") =>
            [.. node.Subtree().Where(each => matchingTag.Length == 0 || each.Tag == matchingTag)];

        /// <summary>The last node of that name, of this one and all below it, depth-first.</summary>
        public static Node? FindRecursive(Node node, string name) => node.Subtree().LastOrDefault(each => each.Name == name);

        /// <summary>Inactive descendants stay on their layer.</summary>
        public static void ChangeLayerOnObjectAndChildren(Node node, RenderLayer layer)
        {
            node.Layer = layer;
            foreach (var child in node.Children)
                if (child.Active) BkUtils.ChangeLayerOnObjectAndChildren(child, layer);
        }

        public static List<Node> ClearObjectList(List<Node> list)
        {
            BkUtils.ClearObjectList(list.ToArray());
            list.Clear();
            return list;
        }

        public static void ClearObjectList(Node[] array)
        {
            foreach (var node in array) node.Destroy();
        }

        public static void SetRectTransformLocalPosX(UiRect rect, float value) => rect.AnchoredPosition = rect.AnchoredPosition with { X = value };
        public static void SetRectTransformLocalPosY(UiRect rect, float value) => rect.AnchoredPosition = rect.AnchoredPosition with { Y = value };

        /// <summary>Fills the room between the anchors.</summary>
        public static void StretchToMax(UiRect rect) => (rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.Zero);

        public static void StretchToMaxWidth(UiRect rect)
        {
            rect.OffsetMin = rect.OffsetMin with { X = 0 };
            rect.OffsetMax = rect.OffsetMax with { X = 0 };
        }

        public static float GetLeftXOfRectTransform(UiRect rect) => rect.LocalMin.X;
        public static float GetRightXOfRectTransform(UiRect rect) => rect.LocalMax.X;

        /// <summary>The width, as long as the pivot lies inside the rectangle.</summary>
        public static float GetAccurateWidth(UiRect rect) => Math.Abs(rect.LocalMin.X) + Math.Abs(rect.LocalMax.X);
        public static float GetAccurateHeight(UiRect rect) => Math.Abs(rect.LocalMin.Y) + Math.Abs(rect.LocalMax.Y);
    }
}
