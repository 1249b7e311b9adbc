# A room is a folder of src/ built as one static library. It links to the rooms before it, so that the order of
# the list is also the order in which they may call each other; tools/check_rooms.py holds includes to the same.
macro(lumora_rooms)
    set(LUMORA_ROOMS ${ARGN})
endmacro()

# The libraries of all rooms that have sources by now, in order.
function(lumora_build_rooms)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS *.h *.cpp)
    add_custom_command(OUTPUT rooms_in_order
        COMMAND ${LUMORA_PYTHON} ${CMAKE_SOURCE_DIR}/tools/check_rooms.py ${CMAKE_CURRENT_SOURCE_DIR} ${LUMORA_ROOMS}
        COMMAND ${CMAKE_COMMAND} -E touch rooms_in_order
        DEPENDS ${CMAKE_SOURCE_DIR}/tools/check_rooms.py ${files} VERBATIM)
    add_custom_target(check_rooms DEPENDS rooms_in_order)
    add_dependencies(lumora_base check_rooms)  # and so does every room

    set(before)
    foreach(room IN LISTS LUMORA_ROOMS)
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${room}/*.cpp)
        if(sources)
            add_library(${room} STATIC ${sources})
            target_include_directories(${room} PUBLIC ${CMAKE_SOURCE_DIR}/src)
            target_link_libraries(${room} PUBLIC lumora_base ${before})
            target_precompile_headers(${room} REUSE_FROM lumora_base)
            list(PREPEND before ${room})
        endif()
    endforeach()
    set(LUMORA_BUILT_ROOMS ${before} PARENT_SCOPE)
endfunction()
