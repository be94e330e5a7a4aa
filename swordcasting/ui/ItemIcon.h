#pragma once

class Image;
struct BackpackItemInfo;

// Shows the item's icon, or the colour of a block that has none. Hides the image for anything else.
void ShowItemIcon(Image& image, const BackpackItemInfo& item);
